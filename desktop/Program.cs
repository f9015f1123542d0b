using VellowMere.Desktop;

return args is ["look", .. var words] ? Look.Run(words) : 0;
