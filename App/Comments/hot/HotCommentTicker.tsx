/*
 * Stacks the current and the next comment in a clipped window and moves both with the slideshow's
 * shared animated position. When a move ends, the slideshow raises its step and this component
 * renders again. Because the keys are steps, the comment that has just arrived keeps its mounted
 * view, the old one unmounts and a new one is placed below.
 */
import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { Animated, View } from 'react-native';
import { InertView } from '@/Components/InertView';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { type CommentSlideshow, getEntryAtStep } from './commentSlideshow';
import type { HotComment } from './HotComment';
import { HotCommentView } from './HotCommentView';

type Props = {
  comments: readonly HotComment[];
  slideshow: CommentSlideshow;
  onPressReply: (comment: HotComment) => void;
};

/** Shows one comment of an article at a time. The next comment scrolls in from below. */
export function HotCommentTicker({ comments, slideshow, onPressReply }: Props) {
  const style = useThemeStyle(styles);
  // Changes only when a move has ended. The frames in between go through `slideshow.position` and
  // need no render.
  const step = useSyncExternalStore(slideshow.subscribe, slideshow.getStep);
  const view = (comment: HotComment) => (
    <HotCommentView
      comment={comment}
      onPressReply={onPressReply}
      numberOfLines={3}
      textStyle={style.text}
    />
  );
  // A single comment stands still, since it would otherwise scroll after itself. With no comments,
  // `step % 0` is NaN, the lookup gives undefined and the window stays empty.
  const [first] = comments;
  return (
    <View style={style.window}>
      {comments.length === 1 && first
        ? view(first)
        : [step, step + 1].map((itemStep) => {
            // Wraps around: with 3 comments at step 5, the window holds entry 2 and, below it,
            // entry 0.
            const comment = getEntryAtStep(itemStep, comments);
            return (
              comment && (
                <RollingComment
                  key={itemStep}
                  itemStep={itemStep}
                  position={slideshow.position}
                  isNext={itemStep > step}
                >
                  {view(comment)}
                </RollingComment>
              )
            );
          })}
    </View>
  );
}

type RollingCommentProps = {
  itemStep: number;
  position: CommentSlideshow['position'];
  /**
   * True until the comment has arrived; it is inert for that time.
   */
  isNext: boolean;
  children: ReactNode;
};

/** A comment that scrolls through the visible area, from bottom to top. */
function RollingComment({ itemStep, position, isNext, children }: RollingCommentProps) {
  const style = useThemeStyle(styles);
  // For `itemStep` 4, position 3 gives 129 (just below the window), 4 gives 0 (in view) and 5
  // gives -129 (just above). Creating it once is enough, because the key ties each instance to one
  // step.
  const [translateY] = useState(() =>
    position.interpolate({
      inputRange: [itemStep - 1, itemStep + 1],
      outputRange: [WINDOW_HEIGHT, -WINDOW_HEIGHT],
    }),
  );
  return (
    <Animated.View style={[style.rolling, { transform: [{ translateY }] }]}>
      <InertView isInert={isNext}>{children}</InertView>
    </Animated.View>
  );
}

/**
 * Also the distance of each move, so one comment leaves as the next arrives. A comment takes 119
 * of it: 40 for the avatar, 13 for the margin and 66 for three lines of 22.
 */
const WINDOW_HEIGHT = 129;

const styles = StyleFactory.createStyle(({ colors }) => ({
  window: { width: Metrics.screenWidth - 110, height: WINDOW_HEIGHT, overflow: 'hidden' },
  rolling: { position: 'absolute', top: 0, left: 0, right: 0 },
  text: { maxHeight: 66, fontSize: 17, lineHeight: 22, color: colors.primaryText },
}));
