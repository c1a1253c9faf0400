import { cloneElement, type ReactElement } from 'react';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';

/*
 * A long text is a table of sections, from top to bottom. Each says what it draws for a page, if anything.
 */

/** A row, and its place among those of its section. */
export type TextRow = { section: string; at: number; element: ReactElement };

export const getRowKey = ({ section, at, element }: TextRow) => `${section}-${element.key ?? at}`;

/** `row` counts the rows above it. */
export type Section<Page> = (page: Page, row: number) => Drawn | readonly Drawn[];
type Drawn = ReactElement | false | null;

/** A section with one row for each entry. It stays the same row when a correction brings others above it. */
export const oneRowPerItem =
  <Page, Entry extends object | null>(
    entriesOf: (page: Page) => readonly Entry[],
    draw: (entry: Entry, at: number, page: Page) => Drawn,
  ): Section<Page> =>
  (page) => {
    const entries = entriesOf(page);
    const keys = makeUniqueKeys(entries.map(nameOf));
    return entries.map((entry, at) => {
      const drawn = draw(entry, at, page);
      return drawn && cloneElement(drawn, { key: keys[at] });
    });
  };

/** Rows are made anew with each comment, and long texts take their time. */
const names = new WeakMap<object, string>();

/** What an entry says, in short. */
function nameOf(entry: object | null) {
  if (!entry) return '';
  const known = names.get(entry);
  if (known !== undefined) return known;
  const told = JSON.stringify(entry, nameParts);
  const name = `${told.length} ${told.slice(0, 150)}`;
  names.set(entry, name);
  return name;
}

type Part = { media_id?: string; videoId?: string } | null | undefined;

/** Of pictures, films and embedded pages the addresses may be new each time. */
const nameParts = (field: string, part: Part) =>
  field === 'htmlString' ? undefined : (part?.videoId ?? part?.media_id ?? part);

export const buildRows = <Page>(sections: Record<string, Section<Page>>, page: Page) =>
  Object.entries(sections).reduce<TextRow[]>((rows, [section, draw]) => {
    const drawn = [draw(page, rows.length)].flat();
    return rows.concat(drawn.flatMap((element, at) => (element ? { section, at, element } : [])));
  }, []);
