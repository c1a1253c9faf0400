export const ConfigurableIconCache = {
  localImagePath(_key: string, answer: (isFound: boolean, path?: string) => void) {
    answer(false);
  },
};
