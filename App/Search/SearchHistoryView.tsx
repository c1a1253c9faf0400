import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { getLabelListHeight, LabelList, ListHeader } from './LabelList';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { useSearchTracking } from './SearchTracking';

/** The list shows two rows until the user expands it. */
const COLLAPSED_HEIGHT = getLabelListHeight(2);

/** Earlier search terms, which the user can search for again or remove. */
export function SearchHistoryView({ onPressLabel }: { onPressLabel: (term: string) => void }) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const tracking = useSearchTracking();
  const terms = useSelector(({ searchHistory }) => searchHistory.searchTerms);
  const [isEditing, setEditing] = useState(false);
  const [isExpanded, setExpanded] = useState(false);
  const [height, setHeight] = useState(0);

  const toggleEditing = () => {
    tracking.changeHistory(isEditing ? 'TAP_SEARCH_FINISH' : 'TAP_SEARCH_EDIT');
    setEditing(!isEditing);
    if (!isEditing) setExpanded(true);
  };
  const toggleExpanded = () => {
    tracking.changeHistory(isExpanded ? 'SEARCH_TAP_COLLAPSE' : 'SEARCH_TAP_EXPEND');
    setExpanded(!isExpanded);
  };
  return (
    <>
      <ListHeader
        title={t('searchHistory')}
        rightButton={t(isEditing ? 'finish' : 'edit')}
        onRightButtonTap={toggleEditing}
      />
      <View style={[styles.clip, !isExpanded && styles.collapsed]}>
        <LabelList
          items={terms}
          isRemoving={isEditing}
          onPressItem={(term) => {
            if (isEditing) dispatch(SearchHistoryActions.searchHistoryClear(term));
            else onPressLabel(term);
          }}
          // Phones report 94.18 instead of 94 for two rows. Without rounding, the expand button would appear.
          onLayout={({ nativeEvent }) => setHeight(Math.round(nativeEvent.layout.height))}
        />
      </View>
      {height > COLLAPSED_HEIGHT && (
        <Button
          label={t(isExpanded ? 'photoStoryCaption.collaspe' : 'photoStoryCaption.expand')}
          style={styles.arrow}
          onPress={toggleExpanded}
        >
          <Image source={Images.icoDownArrow} style={[styles.icon, isExpanded && styles.turned]} />
        </Button>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Extra space on the right, otherwise the remove icons of the last labels would be clipped.
  clip: { overflow: 'hidden', marginRight: -8, paddingRight: 8 },
  collapsed: { maxHeight: COLLAPSED_HEIGHT },
  arrow: { alignSelf: 'flex-end' },
  icon: { width: 24, height: 24 },
  turned: { transform: [{ rotate: '180deg' }] },
});
