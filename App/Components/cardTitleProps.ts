/** Screen readers announce a card's title as a link. The Tab key focuses the whole card, not the title. */
export const cardTitleProps = { role: 'link', focusable: false } as const;
