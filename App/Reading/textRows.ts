import { cloneElement, type ReactElement } from 'react';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';

/*
 * A long text is a table of sections, from top to bottom. Each says what it draws for a page, if anything.
 */

/** A row, and its place among those of its section. */
export type TextRow = { section: string; index: number; element: ReactElement };

export const getRowKey = ({ section, index, element }: TextRow) =>
  `${section}-${element.key ?? index}`;

/** `row` counts the rows above it. */
export type Section<Page> = (page: Page, row: number) => RowElement | readonly RowElement[];
type RowElement = ReactElement | false | null;

/** A section with one row for each entry. It stays the same row when a correction brings others above it. */
export const oneRowPerItem =
  <Page, Entry extends object | null>(
    getEntries: (page: Page) => readonly Entry[],
    renderEntry: (entry: Entry, index: number, page: Page) => RowElement,
  ): Section<Page> =>
  (page) => {
    const entries = getEntries(page);
    const keys = makeUniqueKeys(entries.map(getContentKey));
    return entries.map((entry, index) => {
      const drawn = renderEntry(entry, index, page);
      return drawn && cloneElement(drawn, { key: keys[index] });
    });
  };

/** Rows are made anew with each comment, and long texts take their time. */
const contentKeys = new WeakMap<object, string>();

/** What an entry says, in short. */
function getContentKey(entry: object | null) {
  if (!entry) return '';
  const known = contentKeys.get(entry);
  if (known !== undefined) return known;
  const told = JSON.stringify(entry, ignoreUrls);
  const name = `${told.length} ${told.slice(0, 150)}`;
  contentKeys.set(entry, name);
  return name;
}

type Part = { media_id?: string; videoId?: string } | null | undefined;

/** Of pictures, films and embedded pages the addresses may be new each time. */
const ignoreUrls = (field: string, part: Part) =>
  field === 'htmlString' ? undefined : (part?.videoId ?? part?.media_id ?? part);

export const buildRows = <Page>(sections: Record<string, Section<Page>>, page: Page) =>
  Object.entries(sections).reduce<TextRow[]>((rows, [section, draw]) => {
    const drawn = [draw(page, rows.length)].flat();
    return rows.concat(
      drawn.flatMap((element, index) => (element ? { section, index, element } : [])),
    );
  }, []);
