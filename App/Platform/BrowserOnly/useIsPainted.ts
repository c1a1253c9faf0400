/** Phones show a screen when all of it is drawn. */
export const useIsPainted = () => true;
