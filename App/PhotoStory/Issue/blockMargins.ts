/** The margins around the images and videos of an issue. */
export const blockMargins = { marginVertical: 20 };
