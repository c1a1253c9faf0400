/** The icon of a strong monsoon warning. */
export const monsoonWarning = `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><rect width="256" height="256" rx="40" fill="#f5821f"/><g fill="none" stroke="#fff" stroke-width="18" stroke-linecap="round"><path d="M40 100h112a28 28 0 1 0-28-28M40 136h148a28 28 0 1 1-28 28M40 172h64a22 22 0 1 1-22 22"/></g></svg>`;
