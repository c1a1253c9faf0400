/*
 * Shows the newest replies up to a limit held in component state, with a button above them that
 * raises the limit. The array arrives newest first, so it is cut before it is reversed: the hidden
 * replies are the oldest.
 */
import { memo, useState } from 'react';
import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CommentBody, type CommentHandlers } from './CommentBody';
import type { CommentRenderObject } from './CommentRenderObject';

const PAGE_SIZE = 10;

type Props = CommentHandlers & {
  /** Newest first. */
  replies: readonly CommentRenderObject[];
  defaultReplyCount: number;
  accountId: string | null;
};

/** The replies to a comment in chronological order. Older replies are hidden until the user taps a button. */
export function CommentReplyList({ replies, defaultReplyCount, ...props }: Props) {
  // `||` turns 0 into 1, so the newest reply is visible. Later changes to `defaultReplyCount` have
  // no effect, because `useState` reads its argument only on the first render.
  const [currentCount, setCurrentCount] = useState(defaultReplyCount || 1);
  const showMore = () => {
    // With 11 replies and a limit of 1, `next` is 11, which is not below 11, so the limit goes and
    // a twelfth reply will show at once.
    const next = currentCount + PAGE_SIZE;
    // Remove the limit when all replies are visible, so that future replies are visible too.
    setCurrentCount(next < replies.length ? next : Number.POSITIVE_INFINITY);
  };
  // `slice` copies the array, so `reverse` does not reorder the `replies` prop. For r3, r2, r1 and
  // a limit of 2, the screen shows r2, then r3.
  return (
    <>
      {replies.length > currentCount && <ViewMoreRepliesButton onPress={showMore} />}
      {replies
        .slice(0, currentCount)
        .reverse()
        .map((reply) => (
          <CommentReplyItem key={reply.id} comment={reply} {...props} />
        ))}
    </>
  );
}

/**
 * Skips unchanged replies when the list re-renders, provided that the handlers and comment objects
 * keep their identity.
 */
const CommentReplyItem = memo(CommentBody);

function ViewMoreRepliesButton({ onPress }: { onPress: () => void }) {
  const label = useTranslate()('viewMoreComment');
  const style = useThemeStyle(styles);
  return (
    <Button label={label} onPress={onPress} style={style.more} {...keepKeyboardOpen}>
      <Text allowFontScaling={false} style={style.text}>
        {label}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  more: { height: 28, marginTop: 15, alignSelf: 'flex-start', justifyContent: 'center' },
  text: style.tip03Link,
}));
