shader: UI/Gray
