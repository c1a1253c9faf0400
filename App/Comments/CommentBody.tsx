/*
 * Renders one comment with its avatar, author, text, age and buttons. The same component serves
 * top-level comments and replies: whether a reply handler is given decides both the layout and the
 * reply button. It keeps no state of its own, and each handler gets the whole comment object, so
 * the parent can act without looking the comment up.
 */
import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { getUrlWithProtocol } from '@/Links';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CommentLikeButton } from './CommentLikeButton';
import type { CommentRenderObject } from './CommentRenderObject';
import { isOwnComment } from './isOwnComment';

export type CommentHandlers = {
  /**
   * Called for liking and for taking a like back. The direction isn't passed, so the handler has
   * to derive it from the comment's liked field.
   */
  onPressLikeComment: (comment: CommentRenderObject) => void;
  /**
   * Reached only through the report button, which is left out for the account's own comments.
   */
  onPressReportAbuseComment: (comment: CommentRenderObject) => void;
};

type Props = CommentHandlers & {
  comment: CommentRenderObject;
  /**
   * Compared with the comment's author by isOwnComment to decide whether the report button is
   * shown.
   */
  accountId: string | null;
  /** Omit this handler for replies: they have no reply button and a smaller layout. */
  onPressReplyComment?: (comment: CommentRenderObject) => void;
  /**
   * Placed below the buttons inside the content column, so it is indented by the avatar and its
   * margin: 48 + 12 = 60 under a top-level comment.
   */
  children?: ReactNode;
};

/** A comment with its reply, report and like buttons. */
export function CommentBody({
  comment,
  accountId,
  onPressLikeComment,
  onPressReplyComment,
  onPressReportAbuseComment,
  children,
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { userImage, username, message, createdAt, liked, likeCount } = comment;
  // The missing handler is the only sign of a reply. Passing one to a reply would give it the
  // large avatar and the wider margins as well.
  const isReply = !onPressReplyComment;
  const age = useTimeAgo(createdAt);
  return (
    <View style={isReply ? style.reply : style.comment}>
      <CommentAvatar address={userImage} isReply={isReply} />
      <View style={style.content}>
        <Text allowFontScaling={false} numberOfLines={2} style={style.name}>
          {username ?? t('zabrouser')}
        </Text>
        <Text allowFontScaling={false} style={style.message}>
          {message}
        </Text>
        <View style={style.controls} {...keepKeyboardOpen}>
          <Text allowFontScaling={false} style={style.control}>
            {age}
          </Text>
          {onPressReplyComment && (
            <TextButton label={t('reply')} onPress={() => onPressReplyComment(comment)} />
          )}
          {!isOwnComment(comment, accountId) && (
            <TextButton
              label={t('reportAbuse')}
              onPress={() => onPressReportAbuseComment(comment)}
            />
          )}
          <CommentLikeButton
            liked={liked}
            likeCount={likeCount}
            onPress={() => onPressLikeComment(comment)}
          />
        </View>
        {children}
      </View>
    </View>
  );
}

/**
 * The hitSlop widens the touch area by 8 on each side without making the low controls row any
 * higher.
 */
function TextButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Button label={label} onPress={onPress} hitSlop={8}>
      <Text allowFontScaling={false} style={useThemeStyle(styles).control}>
        {label}
      </Text>
    </Button>
  );
}

/**
 * Without an address, the bundled dummy image is rendered directly and no remote image is created.
 * With one, the same dummy serves as the default source of the remote image.
 */
function CommentAvatar({ address, isReply }: { address: string; isReply: boolean }) {
  const style = useThemeStyle(styles)[isReply ? 'smallAvatar' : 'avatar'];
  if (!address) return <Image source={Images.dummyAvatar} style={style} />;
  const uri = getUrlWithProtocol(address);
  return <RemoteImage source={{ uri }} defaultSource={Images.dummyAvatar} style={style} />;
}

/**
 * Each avatar's radius is half its size (24 of 48, 12 of 24), which makes it a circle. The
 * controls row has a fixed height of 20, which is one reason why its texts must not scale with the
 * system font size.
 */
const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  comment: { flexDirection: 'row', margin: 15 },
  reply: { flexDirection: 'row', marginTop: 15 },
  avatar: { width: 48, height: 48, marginRight: 12, borderRadius: 24 },
  smallAvatar: { width: 24, height: 24, marginRight: 10, borderRadius: 12 },
  content: { flex: 1 },
  name: { ...style.p1Heavy, minHeight: 24 },
  message: { ...style.p1, marginVertical: 8 },
  controls: { flexDirection: 'row', alignItems: 'center', height: 20 },
  control: {
    ...CommonStyles.meta1,
    marginRight: 16,
    color: getValue({ light: Colors.black40, dark: colors.secondaryText2 }),
  },
}));
