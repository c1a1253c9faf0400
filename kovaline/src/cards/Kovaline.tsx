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
import { useArming } from '../useArming';
import { CommonStyles } from '../WidgetTheme';
import type { Card } from './CardSet';
import { GetCardActions } from './GetCardsRedux';
import { ServiceCardItem } from './ServiceCardItem';

type Props = TrackerProps<CardEvent> & {
  /** Which set of cards. All widgets show the set that was asked for last. */
  sourceId: string;
  sourceType: string;
  /** The widget's item is the current one of its list, and the reader sees the screen. */
  isCurrentListItem: boolean;
  isCurrentScreen: boolean;
  onWidgetPressed: (card: Card) => void;
  ref?: Ref<KovalineHandle>;
};

export type KovalineHandle = {
  /** Loads another set, or the same again. */
  updateWidget(key?: string, type?: string): void;
};

const noCards: readonly Card[] = [];

/** The cards of one service, one below the other. */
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
  const cards = cardSet?.destinations ?? noCards;
  const { isArmed, disarm } = useArming(cards);

  const updateWidget = (key = sourceId, type = sourceType) =>
    void dispatch(GetCardActions.getCardsRequest({ key, type }));
  useImperativeHandle(ref, () => ({ updateWidget }));
  const load = useEffectEvent(() => updateWidget());
  useEffect(() => {
    load();
    return () => void dispatch(GetCardActions.clearCards());
  }, [dispatch]);

  const track = (action: CardEvent['action'], card: Card, at: number) =>
    onTrackerEvent?.({
      category: EVT_CATEGORY.KOVALINE,
      action,
      payload: constructPayload(card, String(at), sourceId, cardSet?.serviceName ?? ''),
    });
  return (
    <View style={CommonStyles.commonContainer}>
      {isCurrentListItem && isCurrentScreen && (
        <ScrollView>
          {cards.map((card, at) => (
            <InView
              key={card.id}
              allowClippedStart
              isActive={isArmed(at)}
              onChange={(isInView) => {
                if (!isInView) return;
                disarm(at);
                track(EVT_ACTION.REACH_SERVICE, card, at);
              }}
            >
              <ServiceCardItem
                serviceItem={card}
                onItemPressed={() => {
                  onWidgetPressed(card);
                  track(EVT_ACTION.CLICK_SERVICE, card, at);
                }}
              />
            </InView>
          ))}
        </ScrollView>
      )}
    </View>
  );
}
