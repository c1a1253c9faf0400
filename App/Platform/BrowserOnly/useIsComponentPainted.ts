/** Always true on phones: they show a screen only after all of it has rendered. */
export const useIsComponentPainted = () => true;
