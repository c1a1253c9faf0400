/*
 * Checks which texts the hook returns as a page is corrected and gains comments. New page versions
 * and visible row indexes reach the hook in turn, and the test compares the texts after each step.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Text } from 'react-native';
import { buildRows, oneRowPerItem } from './textRows';
import { useRowsWithFrozenText } from './useRowsWithFrozenText';

type Page = { blocks: object[]; comments: object[] };
const sections = {
  header: () => <Text />,
  block: oneRowPerItem<Page, object>(
    ({ blocks }) => blocks,
    (block) => <Text>{Object.values(block)}</Text>,
  ),
  end: () => <Text />,
  comments: oneRowPerItem<Page, object>(
    ({ comments }) => comments,
    (comment) => <Text>{Object.values(comment)}</Text>,
  ),
};
/**
 * Header, block and end take the indexes 0 to 2, so the comments start at 3.
 */
const page = (text: string, ...comments: string[]) =>
  buildRows(sections, { blocks: [{ text }], comments: comments.map((said) => ({ said })) });

test('keeps the text but updates the comments while the header is not visible', async () => {
  const { result, rerender } = await renderHook(useRowsWithFrozenText, {
    initialProps: page('旧'),
  });
  const shown = () =>
    result.current.rows.flatMap(
      ({ element }) => (element as { props: Shown }).props.children ?? [],
    );
  type Shown = { children?: string[] };

  await act(() => result.current.onVisibleRowsChange([1, 2]));
  await rerender(page('新', '好'));
  expect(shown()).toEqual(['旧', '好']);
  // An empty list stands for a hidden page and leaves the header state as it was.
  await act(() => result.current.onVisibleRowsChange([]));
  await rerender(page('新', '好', '也好'));
  expect(shown()).toEqual(['旧', '好', '也好']);
  // Index 0 is the header, so the new text must appear without another rerender.
  await act(() => result.current.onVisibleRowsChange([0, 1]));
  expect(shown()).toEqual(['新', '好', '也好']);
});
