/** Logs an error. All logging goes through this function. Never pass tokens or personal data. */
export function logError(where: string, error: unknown) {
  console.warn(
    `${where}: ${error instanceof Error ? (error.stack ?? error.message) : String(error)}`,
  );
}
