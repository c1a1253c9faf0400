import { cloneElement, type ReactElement } from 'react';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';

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
  <Page, Entry extends object | null>(
    getEntries: (page: Page) => readonly Entry[],
    renderEntry: (entry: Entry, index: number, page: Page) => RowElement,
  ): Section<Page> =>
  (page) => {
    const entries = getEntries(page);
    // Create the keys from the content, so that a row keeps its key if the server adds rows above it.
    const keys = makeUniqueKeys(entries.map(getReactKeyFromContent));
    return entries.map((entry, index) => {
      const rendered = renderEntry(entry, index, page);
      return rendered && cloneElement(rendered, { key: keys[index] });
    });
  };

/** Caches the React key of each item, because each new comment rebuilds all rows and creating a key is slow. */
const contentKeys = new WeakMap<object, string>();

/** Returns a short key that depends on the content of the item. */
function getReactKeyFromContent(item: object | null) {
  if (!item) return '';
  const cachedKey = contentKeys.get(item);
  if (cachedKey !== undefined) return cachedKey;
  const json = JSON.stringify(item, replaceMediaWithIds);
  const contentKey = `${json.length} ${json.slice(0, 150)}`;
  contentKeys.set(item, contentKey);
  return contentKey;
}

type Part = { media_id?: string; videoId?: string } | null | undefined;

/** Replaces images and videos with their IDs, because their URLs can change with each response. */
const replaceMediaWithIds = (field: string, value: Part) =>
  field === 'htmlString' ? undefined : (value?.videoId ?? value?.media_id ?? value);

export const buildRows = <Page>(sections: Record<string, Section<Page>>, page: Page) =>
  Object.entries(sections).reduce<TextRow[]>((rows, [section, renderSection]) => {
    const elements = [renderSection(page, rows.length)].flat();
    return rows.concat(
      elements.flatMap((element, index) => (element ? { section, index, element } : [])),
    );
  }, []);
