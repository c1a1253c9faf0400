/*
 * Renders one ticket order as a card that can be pressed, with image, start, name and number of
 * tickets. An expired event is faded and gets a badge. The row decides nothing about expiry
 * itself: the list passes it in.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { systemFont } from '@/Platform/Display/font';
import type { TicketOrder } from './TicketOrder';

type Props = {
  item: TicketOrder;
  /**
   * A prop instead of a calculation in the row, so that the memoized row renders again when the
   * value changes.
   */
  isExpired: boolean;
  /**
   * Receives the whole order, from which the list takes the session ID.
   */
  onPressItem: (item: TicketOrder) => void;
};

/** A card with one event that the member has tickets for. Has the same colors in dark mode. */
export const TicketOrderRow = memo(({ item, isExpired, onPressItem }: Props) => {
  const t = useTranslate();
  // False for an event that isn't over, which React Native ignores in styles. It is applied to the
  // separate parts instead of the card, because the opacity of a parent would fade the badge, too.
  const dimmed = isExpired && styles.dimmed;
  const start = utcToLocalDateTime(item.start, t('ticketing.eventDateFormat'));
  const tickets = t('noOfTicket', { quantity: item.ticketCount });
  // One label for the whole card. Empty parts and the `false` of an event that isn't over are
  // filtered out, so no extra spaces appear: "Concert", an empty start and "2 tickets" give
  // "Concert 2 tickets".
  const labelParts = [item.eventName, start, tickets, isExpired && t('ticketStatusExpired')];
  return (
    <Button
      label={labelParts.filter(Boolean).join(' ')}
      activeOpacity={1}
      onPress={() => onPressItem(item)}
    >
      <View style={styles.card}>
        <View style={styles.imageBox}>
          <RemoteImage source={{ uri: item.imageUrl }} style={[styles.image, dimmed]} />
        </View>
        <View style={styles.event}>
          <View style={dimmed}>
            <Text allowFontScaling={false} style={styles.detail}>
              {start}
            </Text>
            <Text allowFontScaling={false} numberOfLines={2} style={styles.name}>
              {item.eventName}
            </Text>
          </View>
          <View style={styles.lastLine}>
            <Text allowFontScaling={false} style={[styles.detail, dimmed]}>
              {tickets}
            </Text>
            {isExpired && (
              <View style={styles.badge}>
                <Text allowFontScaling={false} style={styles.badgeText}>
                  {t('ticketStatusExpired')}
                </Text>
              </View>
            )}
          </View>
        </View>
      </View>
    </Button>
  );
});

/**
 * The image is 56 high in a box of 100 and is centered, which leaves 22 above and below it. The
 * text column takes the remaining width and pushes its last line to the bottom of the card.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 10,
    marginTop: 20,
    marginHorizontal: 20,
    padding: 10,
    backgroundColor: '#FFFFFF',
  },
  imageBox: { width: 100, height: 100, justifyContent: 'center', backgroundColor: '#FAFAFA' },
  image: { width: 100, height: 56 },
  event: { flex: 1, justifyContent: 'space-between' },
  detail: { ...systemFont, fontSize: 13, color: '#696969' },
  name: { marginTop: 6, fontSize: 17, lineHeight: 22, color: '#1C1C1C' },
  lastLine: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  badge: {
    height: 20,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: '#8E8F97',
    borderRadius: 3,
    backgroundColor: '#FFFFFF',
  },
  badgeText: { ...systemFont, fontSize: 11, color: '#8E8F97' },
  dimmed: { opacity: 0.4 },
});
