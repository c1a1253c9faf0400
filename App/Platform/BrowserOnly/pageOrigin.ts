/** The origin that served the web page. Null on phones. */
export const pageOrigin: string | null = null;
