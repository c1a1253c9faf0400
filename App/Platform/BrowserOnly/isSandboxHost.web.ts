/**
 * True for the hosts of the mocked backends (`sandbox/`): subdomains of `localhost`, or of the host name under
 * which another device has opened the app.
 */
export const isSandboxHost = ({ hostname }: Pick<URL, 'hostname'>): boolean =>
  ['localhost', location.hostname].some((host) => hostname.endsWith(`.${host}`));
