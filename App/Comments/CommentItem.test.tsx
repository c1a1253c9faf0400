import { fireEvent, render, screen } from '@testing-library/react-native';
import { CommentItem } from './CommentItem';
import type { CommentRenderObject } from './CommentRenderObject';
import { sampleComment } from './sampleComments';

const MORE = '载入更多回复...';

const replies = (count: number) =>
  Array.from({ length: count }, (_, at) =>
    sampleComment({ id: `r${count - at}`, message: `回复${count - at}`, userId: 'zabro_8' }),
  );
const shown = () => screen.queryAllByText(/^回复\d/).map((reply) => reply.props.children);

const press = { like: jest.fn(), reply: jest.fn(), report: jest.fn() };
const item = (comment: CommentRenderObject, defaultReplyCount = 1) => (
  <CommentItem
    comment={comment}
    accountId="7"
    defaultReplyCount={defaultReplyCount}
    onPressLikeComment={press.like}
    onPressReplyComment={press.reply}
    onPressReportAbuseComment={press.report}
  />
);

test('older replies come by tens above the newest, and who has seen all goes on seeing all', async () => {
  const comment = sampleComment({ replies: replies(15) });
  await render(item(comment));
  expect(shown()).toEqual(['回复15']);
  await fireEvent.press(screen.getByText(MORE));
  expect(shown()).toHaveLength(11);
  expect(shown().at(-1)).toBe('回复15');
  await fireEvent.press(screen.getByText(MORE));
  expect(shown()).toHaveLength(15);
  await screen.rerender(item({ ...comment, replies: replies(16) }));
  expect(shown()).toHaveLength(16);
  expect(screen.queryByText(MORE)).toBeNull();
});

test("others' comments and replies can be reported, the reader's own cannot", async () => {
  const [reply] = replies(1);
  await render(item(sampleComment({ userId: 'zabro_7', replies: replies(1) })));
  await fireEvent.press(screen.getByText('举报'));
  expect(press.report).toHaveBeenCalledWith(reply);
});
