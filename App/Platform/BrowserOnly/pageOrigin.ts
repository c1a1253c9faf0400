/** The address that served the page; phones have none. */
export const pageOrigin: string | null = null;
