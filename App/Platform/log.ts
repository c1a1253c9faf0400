/** Logs an error. All logging goes through this function. Never pass tokens or personal data. */
export function logError(operation: string, error: unknown) {
  console.warn(
    `${operation}: ${error instanceof Error ? (error.stack ?? error.message) : String(error)}`,
  );
}
