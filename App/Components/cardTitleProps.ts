/**
 * Props for the title of a card. Screen readers announce the title as a link. The Tab key skips the title,
 * because it focuses the card.
 */
export const cardTitleProps = { role: 'link', focusable: false } as const;
