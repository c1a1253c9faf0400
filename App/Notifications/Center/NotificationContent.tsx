import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { typeface } from '@/Themes/typeface';
import type { NotificationItem } from './NotificationItem';
import { PictureTile, PictureTiles, ReferencePicture } from './NotificationPictures';
import { nonScalingText, transformMessage } from './NotificationUtils';

export type NotificationProps = {
  notification: NotificationItem;
  onPress: (notification: NotificationItem) => void;
};

const messageOf = ({ message, data }: NotificationItem, textStyle = styles.text) =>
  nonScalingText({ text: transformMessage(message, data), textStyle });

const General = ({ notification }: NotificationProps) => (
  <View>
    {nonScalingText({ text: notification.title, textStyle: styles.title, lineSize: 1 })}
    {messageOf(notification, styles.generalMessage)}
  </View>
);

function WithButton({ notification, onPress }: NotificationProps) {
  const label = notification.data?.buttonText;
  return (
    <View style={styles.aboveTime}>
      <General notification={notification} onPress={onPress} />
      {label && (
        <View style={styles.buttonPlace}>
          <Button label={label} style={styles.button} onPress={() => onPress(notification)}>
            {nonScalingText({ text: label, textStyle: styles.buttonText, lineSize: 1 })}
          </Button>
        </View>
      )}
    </View>
  );
}

function WithPicture({ notification }: NotificationProps) {
  const [picture] = notification.images ?? [];
  return (
    <View style={styles.row}>
      <View style={styles.fill}>{messageOf(notification)}</View>
      {picture && <PictureTile picture={picture} />}
    </View>
  );
}

function WithReference({ notification }: NotificationProps) {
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

const WithPictures = ({ notification }: NotificationProps) => (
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
export const NotificationContent = memo((props: NotificationProps) => {
  const Layout = layouts.get(props.notification.style) ?? General;
  return <Layout {...props} />;
});

const text = { ...CommonStyles.p2, color: Colors.grey100 };

const styles = StyleSheet.create({
  text,
  title: { ...text, ...typeface('PingFangSC-Semibold') },
  generalMessage: { ...text, lineHeight: 20 },
  row: { flexDirection: 'row', gap: 8 },
  fill: { flex: 1 },
  // The button reaches down beside the time, which is drawn later.
  aboveTime: { zIndex: 1 },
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
