using gallery;

return Options.Read(args) is { } options ? Gallery.Show(options) : 2;
