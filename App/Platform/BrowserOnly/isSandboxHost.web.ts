/**
 * Returns whether a host belongs to the mocked backends (`sandbox/`). They use subdomains of `localhost`, or of
 * `location.hostname` if another device has opened the app.
 */
export const isSandboxHost = ({ hostname }: Pick<URL, 'hostname'>): boolean =>
  ['localhost', location.hostname].some((host) => hostname.endsWith(`.${host}`));
