/** The family under which a font is asked for. */
export const fontFamily = (name: string) => name;
