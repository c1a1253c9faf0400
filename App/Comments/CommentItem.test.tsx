/*
 * Renders a comment with its replies through `CommentItem` and checks what the user sees and which
 * handler runs. The sample replies arrive newest first, while the screen shows them oldest first,
 * so the expected texts depend on that reversal. The account id is 7, so `zabro_7` is the user's
 * own author id and `zabro_8` is someone else's.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { CommentItem } from './CommentItem';
import type { CommentRenderObject } from './CommentRenderObject';
import { createSampleComment } from './sampleComments';

const SHOW_MORE = '载入更多回复...';

/**
 * Counts down to match the newest-first order: `replies(3)` gives r3, r2, r1.
 */
const replies = (count: number) =>
  Array.from({ length: count }, (_, at) =>
    createSampleComment({ id: `r${count - at}`, message: `回复${count - at}`, userId: 'zabro_8' }),
  );
/**
 * The digit in the pattern leaves out texts that are only 回复. Returns an empty array when nothing
 * matches.
 */
const getVisibleReplies = () =>
  screen.queryAllByText(/^回复\d/).map((reply) => reply.props.children);

const onPress = { like: jest.fn(), reply: jest.fn(), report: jest.fn() };
const renderItem = (comment: CommentRenderObject, defaultReplyCount = 1) => (
  <CommentItem
    comment={comment}
    accountId="7"
    defaultReplyCount={defaultReplyCount}
    onPressLikeComment={onPress.like}
    onPressReplyComment={onPress.reply}
    onPressReportAbuseComment={onPress.report}
  />
);

test('shows ten more replies per tap, and new replies too once all are visible', async () => {
  const comment = createSampleComment({ replies: replies(15) });
  await render(renderItem(comment));
  expect(getVisibleReplies()).toEqual(['回复15']);
  await fireEvent.press(screen.getByText(SHOW_MORE));
  expect(getVisibleReplies()).toHaveLength(11);
  expect(getVisibleReplies().at(-1)).toBe('回复15');
  // The limit is 11 now. Adding 10 gives 21, which is not below 15, so the list drops its limit.
  await fireEvent.press(screen.getByText(SHOW_MORE));
  expect(getVisibleReplies()).toHaveLength(15);
  // A rerender keeps the list's state, so r16 appears without another tap.
  await screen.rerender(renderItem({ ...comment, replies: replies(16) }));
  expect(getVisibleReplies()).toHaveLength(16);
  expect(screen.queryByText(SHOW_MORE)).toBeNull();
});

test('users can report comments and replies, but not their own', async () => {
  const [reply] = replies(1);
  await render(renderItem(createSampleComment({ userId: 'zabro_7', replies: replies(1) })));
  // `getByText` throws on more than one match, so this also proves that the user's own comment has
  // no report button.
  await fireEvent.press(screen.getByText('举报'));
  expect(onPress.report).toHaveBeenCalledWith(reply);
});
