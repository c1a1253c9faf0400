/** A screen reader says that the title opens something; the keyboard stops at the card around it. */
export const cardTitleProps = { role: 'link', focusable: false } as const;
