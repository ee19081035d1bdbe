shader: Solid
