/**
 * Props for the title of a card. Screen readers announce the title as a link. The Tab key skips the title
 * and focuses the whole card instead.
 */
export const cardTitleProps = { role: 'link', focusable: false } as const;
