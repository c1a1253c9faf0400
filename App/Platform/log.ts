/** The app's one way to the log. What is passed here must hold no token and no personal data. */
export function logError(where: string, error: unknown) {
  console.warn(
    `${where}: ${error instanceof Error ? (error.stack ?? error.message) : String(error)}`,
  );
}
