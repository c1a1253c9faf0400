/*
 * Renders one pressable row with an icon, the notification's content and its age. The whole row is
 * a single button, so its accessibility label gathers the texts that the content shows. Unread
 * rows have a tinted background.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { CachedIconImage } from './CachedIconImage';
import { getMessageText } from './messageTemplate';
import { NotificationContent } from './NotificationContent';
import type { NotificationItem } from './NotificationItem';
import { NotificationText } from './NotificationText';

/**
 * A `Map` finds only the listed icon names. A plain object would also answer to inherited keys
 * such as "constructor".
 */
const icons = new Map(Object.entries(Images.icoNotificationType));

type Props = {
  notification: NotificationItem;
  /**
   * Receives the notification, so a parent can pass one stable function to all rows and keep
   * `memo` effective.
   */
  onPress: (notification: NotificationItem) => void;
};

export const NotificationRow = memo(({ notification, onPress }: Props) => {
  const { icon, title, message, data, updatedAt, isRead, style } = notification;
  const time = useTimeAgo(updatedAt, 'dateFormatWithHour');
  // The reference name and button text are included only for the styles whose layouts display
  // them. Missing parts are undefined, false or empty, and `filter(Boolean)` removes them before
  // joining, so no stray spaces remain.
  const labelParts = [
    title,
    getMessageText(message, data),
    style === 3 && data?.refName,
    style === 1 && data?.buttonText,
    time,
  ];
  // `icon` may be a name or a URL. A known name selects its bundled image as the default source;
  // anything else, including a URL, gets the general icon there.
  return (
    <Button
      label={labelParts.filter(Boolean).join(' ')}
      activeOpacity={1}
      style={[styles.row, !isRead && styles.unread]}
      onPress={() => onPress(notification)}
      {...testProps(`notification-${notification.id}${isRead ? '' : '-unread'}`)}
    >
      <CachedIconImage
        uri={icon}
        defaultSource={icons.get(icon) ?? Images.icoNotificationType.general}
        resizeMode="stretch"
        style={styles.icon}
      />
      <View style={styles.content}>
        <NotificationContent notification={notification} />
        <NotificationText text={time} style={styles.time} />
      </View>
    </Button>
  );
});

/**
 * `unread` comes second in the row's style array, so its background overrides the one in `row`.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    padding: 16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.grey600,
    backgroundColor: Colors.light,
  },
  unread: { backgroundColor: '#ECF3FF' },
  icon: { width: 28, height: 28 },
  content: { flex: 1, marginLeft: 16 },
  time: { ...CommonStyles.meta1, marginTop: 8 },
});
