import type { ReactElement } from 'react';

// A long text consists of sections, such as the paragraphs or the comments. Each section has any number of rows.

/** A row of a text. `index` is its position in the section. */
export type TextRow = { section: string; index: number; element: ReactElement };

export const getRowKey = ({ section, index, element }: TextRow) =>
  `${section}-${element.key ?? index}`;

/** A function that returns the rows of a section. `row` is the number of rows above the section. */
export type Section<Page> = (page: Page, row: number) => RowElement | readonly RowElement[];
type RowElement = ReactElement | false | null;

/** Creates a section with one row per item. */
export const oneRowPerItem =
  <Page, Entry>(
    getEntries: (page: Page) => readonly Entry[],
    renderEntry: (entry: Entry, index: number, page: Page) => RowElement,
  ): Section<Page> =>
  (page) =>
    getEntries(page).map((entry, index) => renderEntry(entry, index, page));

export const buildRows = <Page>(sections: Record<string, Section<Page>>, page: Page) =>
  Object.entries(sections).reduce<TextRow[]>((rows, [section, renderSection]) => {
    const elements = [renderSection(page, rows.length)].flat();
    return rows.concat(
      elements.flatMap((element, index) => (element ? { section, index, element } : [])),
    );
  }, []);
