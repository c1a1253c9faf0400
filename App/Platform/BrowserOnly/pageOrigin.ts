/** The origin from which the browser build was loaded, e.g. "http://localhost:4700". Null on phones. */
export const pageOrigin: string | null = null;
