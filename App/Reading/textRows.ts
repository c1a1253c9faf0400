import type { ReactElement } from 'react';

/*
 * A long text is a table of sections, from top to bottom. Each says what it draws for a page, if anything.
 */

/** A row, and its place among those of its section. */
export type TextRow = { section: string; at: number; element: ReactElement };

/** `row` counts the rows above it. */
export type Section<Page> = (page: Page, row: number) => Drawn | readonly Drawn[];
type Drawn = ReactElement | false | null;

/** A section with one row for each entry. */
export const each =
  <Page, Entry>(
    entriesOf: (page: Page) => readonly Entry[],
    draw: (entry: Entry, at: number, page: Page) => Drawn,
  ): Section<Page> =>
  (page) =>
    entriesOf(page).map((entry, at) => draw(entry, at, page));

export const rowsOf = <Page>(sections: Record<string, Section<Page>>, page: Page) =>
  Object.entries(sections).reduce<TextRow[]>((rows, [section, draw]) => {
    const drawn = [draw(page, rows.length)].flat();
    return rows.concat(drawn.flatMap((element, at) => (element ? { section, at, element } : [])));
  }, []);
