import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { typeface } from '@/Themes/typeface';
import type { NotificationItem } from './NotificationItem';
import { PictureTile, PictureTiles, ReferencePicture } from './NotificationPictures';
import { nonScalingText, transformMessage } from './NotificationUtils';

type Props = { notification: NotificationItem };

const messageOf = ({ message, data }: NotificationItem, textStyle = styles.text) =>
  nonScalingText({ text: transformMessage(message, data), textStyle });

const General = ({ notification }: Props) => (
  <View>
    {nonScalingText({ text: notification.title, textStyle: styles.title, lineSize: 1 })}
    {messageOf(notification, styles.generalMessage)}
  </View>
);

/** The button is there to be seen: the whole row does what it says. */
function WithButton({ notification }: Props) {
  const label = notification.data?.buttonText;
  return (
    <View>
      <General notification={notification} />
      {label && (
        <View style={styles.buttonPlace}>
          <View style={styles.button}>
            {nonScalingText({ text: label, textStyle: styles.buttonText, lineSize: 1 })}
          </View>
        </View>
      )}
    </View>
  );
}

function WithPicture({ notification }: Props) {
  const [picture] = notification.images ?? [];
  return (
    <View style={styles.row}>
      <View style={styles.fill}>{messageOf(notification)}</View>
      {picture && <PictureTile picture={picture} />}
    </View>
  );
}

function WithReference({ notification }: Props) {
  const name = notification.data?.refName;
  return (
    <View>
      {messageOf(notification)}
      {name && (
        <View style={styles.reference}>
          <ReferencePicture picture={notification.images?.[0]} />
          <View style={styles.referenceName}>
            {nonScalingText({ text: name, textStyle: styles.referenceText })}
          </View>
        </View>
      )}
    </View>
  );
}

const WithPictures = ({ notification }: Props) => (
  <View>
    {messageOf(notification)}
    {notification.images && <PictureTiles pictures={notification.images} />}
  </View>
);

const layouts = new Map([
  [1, WithButton],
  [2, WithPicture],
  [3, WithReference],
  [4, WithPictures],
]);

/** What a notification says, in the layout of its style. */
export const NotificationContent = memo(({ notification }: Props) => {
  const Layout = layouts.get(notification.style) ?? General;
  return <Layout notification={notification} />;
});

const text = { ...CommonStyles.p2, color: Colors.grey100 };

const styles = StyleSheet.create({
  text,
  title: { ...text, ...typeface('PingFangSC-Semibold') },
  generalMessage: { ...text, lineHeight: 20 },
  row: { flexDirection: 'row', gap: 8 },
  fill: { flex: 1 },
  // The button reaches down beside the time.
  buttonPlace: { height: 8, marginTop: 8 },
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
