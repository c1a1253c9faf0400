/** Another device finds the sandbox's hosts below the name by which it has found the app. */
export const isPlayed = ({ hostname }: Pick<URL, 'hostname'>): boolean =>
  ['localhost', location.hostname].some((host) => hostname.endsWith(`.${host}`));
