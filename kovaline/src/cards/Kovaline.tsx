import { type Ref, useEffect, useEffectEvent, useImperativeHandle } from 'react';
import { ScrollView, View } from 'react-native';
import { InView } from '@/Components/InView';
import { useDispatch, useSelector } from '../hooks';
import {
  type CardEvent,
  constructPayload,
  EVT_ACTION,
  EVT_CATEGORY,
  type TrackerProps,
} from '../tracking';
import { useUnreportedImpressions } from '../useUnreportedImpressions';
import { CommonStyles } from '../WidgetTheme';
import type { Card } from './CardSet';
import { GetCardActions } from './GetCardsRedux';
import { ServiceCardItem } from './ServiceCardItem';

type Props = TrackerProps<CardEvent> & {
  /** Key of the cards to request. All mounted `Kovaline` widgets show the cards that were requested last. */
  sourceId: string;
  sourceType: string;
  /** The cards render only while `isCurrentListItem` and `isCurrentScreen` are both true. */
  isCurrentListItem: boolean;
  isCurrentScreen: boolean;
  onWidgetPressed: (card: Card) => void;
  ref?: Ref<KovalineHandle>;
};

export type KovalineHandle = {
  /** Requests new cards. `key` and `type` default to the widget's props `sourceId` and `sourceType`. */
  updateWidget(key?: string, type?: string): void;
};

const NO_CARDS: readonly Card[] = [];

/** A column of cards. All cards link to pages of the same service of the publisher. */
export function Kovaline({
  sourceId,
  sourceType,
  isCurrentListItem,
  isCurrentScreen,
  onWidgetPressed,
  onTrackerEvent,
  ref,
}: Props) {
  const dispatch = useDispatch();
  const cardSet = useSelector(({ widgets }) => widgets.cards);
  const cards = cardSet?.destinations ?? NO_CARDS;
  const { isPending, markAsReported } = useUnreportedImpressions(cards);

  const updateWidget = (key = sourceId, type = sourceType) =>
    void dispatch(GetCardActions.getCardsRequest({ key, type }));
  useImperativeHandle(ref, () => ({ updateWidget }));
  const load = useEffectEvent(() => updateWidget());
  useEffect(() => {
    load();
    return () => void dispatch(GetCardActions.clearCards());
  }, [dispatch]);

  const track = (action: CardEvent['action'], card: Card, index: number) =>
    onTrackerEvent?.({
      category: EVT_CATEGORY.KOVALINE,
      action,
      payload: constructPayload(card, String(index), sourceId, cardSet?.serviceName ?? ''),
    });
  return (
    <View style={CommonStyles.commonContainer}>
      {isCurrentListItem && isCurrentScreen && (
        <ScrollView>
          {cards.map((card, index) => (
            <InView
              key={card.id}
              allowClippedStart
              isActive={isPending(index)}
              onChange={(isInView) => {
                if (!isInView) return;
                markAsReported(index);
                track(EVT_ACTION.REACH_SERVICE, card, index);
              }}
            >
              <ServiceCardItem
                serviceItem={card}
                onItemPressed={() => {
                  onWidgetPressed(card);
                  track(EVT_ACTION.CLICK_SERVICE, card, index);
                }}
              />
            </InView>
          ))}
        </ScrollView>
      )}
    </View>
  );
}
