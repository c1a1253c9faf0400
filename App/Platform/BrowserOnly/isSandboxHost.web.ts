/** Returns whether a mocked backend (`sandbox/`) has this host: a subdomain of `localhost` or of the app's host. */
export const isSandboxHost = ({ hostname }: Pick<URL, 'hostname'>): boolean =>
  ['localhost', location.hostname].some((host) => hostname.endsWith(`.${host}`));
