import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { distanceFromNow } from '@/I18n/DateUtils';
import { useTexts } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { CachedIconImage } from './CachedIconImage';
import { filledMessage } from './messageRuns';
import { NotificationContent, type NotificationProps } from './NotificationContent';
import { imageFromIconType, nonScalingText } from './NotificationUtils';

/** One notification in the list of its feed. */
export const NotificationRow = memo(({ notification, onPress }: NotificationProps) => {
  const t = useTexts();
  const { icon, title = '', message, data, updatedAt, isRead } = notification;
  return (
    <Button
      label={`${title} ${filledMessage(message, data)}`.trim()}
      activeOpacity={1}
      style={[styles.row, !isRead && styles.unread]}
      onPress={() => onPress(notification)}
      {...testProps(`notification-${notification.id}${isRead ? '' : '-unread'}`)}
    >
      <CachedIconImage
        uri={icon}
        defaultSource={imageFromIconType(icon)}
        resizeMode="stretch"
        style={styles.icon}
      />
      <View style={styles.right}>
        <NotificationContent notification={notification} onPress={onPress} />
        {nonScalingText({
          text: distanceFromNow(updatedAt, t('dateFormatWithHour')),
          textStyle: styles.time,
        })}
      </View>
    </Button>
  );
});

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
  right: { flex: 1, marginLeft: 16 },
  time: { ...CommonStyles.meta1, marginTop: 8 },
});
