/** Screen readers announce the title as a link. The keyboard focuses the card instead. */
export const cardTitleProps = { role: 'link', focusable: false } as const;
