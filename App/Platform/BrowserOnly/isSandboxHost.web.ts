/**
 * True for the hosts of the mocked backends (`sandbox/`). They are subdomains of `localhost`, or of the app's own
 * host if another device has opened the app.
 */
export const isSandboxHost = ({ hostname }: Pick<URL, 'hostname'>): boolean =>
  ['localhost', location.hostname].some((host) => hostname.endsWith(`.${host}`));
