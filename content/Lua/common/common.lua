-- Comes before all other scripts: the config tables, which every one of them may use.
require "Configs"
