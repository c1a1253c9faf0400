/*
 * Renders the body of a notification in one of five layouts. `NotificationContent` picks the
 * layout by the notification's `style`, and each layout builds on `NotificationMessage`, which
 * splits the message into plain and bold segments. Titles appear only in the fallback layout and
 * in the one with a button, which embeds it.
 */
import { memo } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { getMessageSegments } from './messageTemplate';
import { ImageTile, ImageTiles, ReferencedContentImage } from './NotificationImages';
import type { NotificationItem } from './NotificationItem';
import { NotificationText } from './NotificationText';

type Props = { notification: NotificationItem };

/** The notification's message, with the values of its placeholders in bold. */
function NotificationMessage({ notification, style = styles.text }: Props & { style?: TextStyle }) {
  // Counts the characters up to the end of the current segment, to give bold segments a key. For a
  // bold "Ann" followed by " replied", `end` is 3 and then 11, so the bold part gets key 3.
  let end = 0;
  const segments = getMessageSegments(notification.message, notification.data).map(
    ({ text, isBold }) => {
      end += text.length;
      return isBold ? (
        <Text key={end} style={styles.bold}>
          {text}
        </Text>
      ) : (
        text
      );
    },
  );
  // A message without segments passes `false` instead of an empty array, which would count as
  // truthy.
  return <NotificationText text={segments.length > 0 && segments} style={style} />;
}

/**
 * The title is limited to one line, while the message may wrap.
 */
const MessageWithTitle = ({ notification }: Props) => (
  <View>
    <NotificationText text={notification.title} style={styles.title} lines={1} />
    <NotificationMessage notification={notification} style={styles.generalMessage} />
  </View>
);

/** A message with a button. The button has no `onPress`, because the whole row is pressable. */
function MessageWithButton({ notification }: Props) {
  // Without a button text this layout looks the same as `MessageWithTitle`.
  const label = notification.data?.buttonText;
  return (
    <View>
      <MessageWithTitle notification={notification} />
      {label && (
        <View style={styles.buttonContainer}>
          <View style={styles.button}>
            <NotificationText text={label} style={styles.buttonText} lines={1} />
          </View>
        </View>
      )}
    </View>
  );
}

function MessageWithImage({ notification }: Props) {
  // Only the first image is used. If there is none, the message takes the full width of the row.
  const [image] = notification.images ?? [];
  return (
    <View style={styles.row}>
      <View style={styles.fill}>
        <NotificationMessage notification={notification} />
      </View>
      {image && <ImageTile image={image} />}
    </View>
  );
}

function MessageWithReferencedContent({ notification }: Props) {
  // The name decides whether the reference box appears: without it, an image is not shown either.
  // With a name but no image, the box contains a placeholder.
  const name = notification.data?.refName;
  return (
    <View>
      <NotificationMessage notification={notification} />
      {name && (
        <View style={styles.reference}>
          <ReferencedContentImage image={notification.images?.[0]} />
          <View style={styles.referenceName}>
            <NotificationText text={name} style={styles.referenceText} />
          </View>
        </View>
      )}
    </View>
  );
}

const MessageWithImages = ({ notification }: Props) => (
  <View>
    <NotificationMessage notification={notification} />
    {notification.images && <ImageTiles images={notification.images} />}
  </View>
);

/**
 * The keys are values of `style`. `NotificationRow` also checks for styles 1 and 3 when it builds
 * its accessibility label, so a change to those layouts affects it too.
 */
const layouts = new Map([
  [1, MessageWithButton],
  [2, MessageWithImage],
  [3, MessageWithReferencedContent],
  [4, MessageWithImages],
]);

/** The texts and images of a notification. Its `style` selects the layout. */
export const NotificationContent = memo(({ notification }: Props) => {
  // An unknown style, such as 9, still shows its title and message.
  const Layout = layouts.get(notification.style) ?? MessageWithTitle;
  return <Layout notification={notification} />;
});

/**
 * A separate constant, because an object literal can't refer to its own `text` while it is being
 * built. It must stand above `styles`, which spreads it as soon as the module loads.
 */
const text = { ...CommonStyles.p2, color: Colors.grey100 };

/**
 * The components above refer to `styles` before its declaration. That works because they read it
 * only when they render, after the module has loaded.
 */
const styles = StyleSheet.create({
  text,
  bold: getTypefaceStyle('PingFangSC-Semibold'),
  title: { ...text, ...getTypefaceStyle('PingFangSC-Semibold') },
  generalMessage: { ...text, lineHeight: 20 },
  row: { flexDirection: 'row', gap: 8 },
  fill: { flex: 1 },
  // The button is taller than its container and overlaps the line with the time.
  buttonContainer: { height: 8, marginTop: 8 },
  button: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 90,
    height: 32,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 2,
    borderColor: Colors.blue500,
  },
  buttonText: { ...text, color: Colors.blue500 },
  reference: { flexDirection: 'row', marginTop: 8 },
  referenceName: { flex: 1, padding: 8, justifyContent: 'center', backgroundColor: Colors.white },
  referenceText: { ...CommonStyles.p3Dim, color: Colors.grey100 },
});
