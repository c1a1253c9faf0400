/*
 * Shows three scrolling columns and turns a tap in one of them into a complete date. The parent
 * holds the date: `choose` combines the tapped number with the other two parts, corrects the
 * result and reports it through `onChange`. The new `date` then determines which months and days
 * are offered.
 */
import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { date: Date; latest: Date; onChange: (date: Date) => void };

const FIRST_YEAR = 1900;
/**
 * Used for the row style, the height of the columns and the scroll offset. They must agree, or the
 * selected row opens in the wrong place.
 */
const ROW_HEIGHT = 44;

/**
 * Includes both ends: from 1 to 12 gives 12 numbers.
 */
const createRange = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** A date picker with columns for year, month and day. From 1900 to `latest`. */
export function DateColumns({ date, latest, onChange }: Props) {
  const style = useThemeStyle(styles);
  // Months count from 1 here, but from 0 in `Date`, hence the + 1 and the - 1 in `choose`.
  const [year, month, day] = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  // In the last year the months end at that of `latest`, and in its last month the days do too.
  const isLastYear = year === latest.getFullYear();
  const isLastMonth = isLastYear && month === latest.getMonth() + 1;
  // Without the limit on the day, `Date` would roll over: 31 January changed to February 2023
  // would become 3 March instead of 28 February.
  const choose = (newYear: number, newMonth: number, newDay: number) => {
    // Limit the day, because the new month may be shorter than the previous one.
    const chosen = new Date(
      newYear,
      newMonth - 1,
      Math.min(newDay, getDaysInMonth(newYear, newMonth)),
    );
    // A change of the year can lead past `latest`. If that is 10 May 2024, changing 20 August 2023
    // to 2024 gives 10 May 2024.
    onChange(chosen < latest ? chosen : latest);
  };
  return (
    <View style={style.columns}>
      <DateColumn
        unit="年"
        values={createRange(FIRST_YEAR, latest.getFullYear())}
        value={year}
        onChoose={(chosen) => choose(chosen, month, day)}
      />
      <DateColumn
        unit="月"
        values={createRange(1, isLastYear ? latest.getMonth() + 1 : 12)}
        value={month}
        onChoose={(chosen) => choose(year, chosen, day)}
      />
      <DateColumn
        unit="日"
        values={createRange(1, isLastMonth ? latest.getDate() : getDaysInMonth(year, month))}
        value={day}
        onChoose={(chosen) => choose(year, month, chosen)}
      />
    </View>
  );
}

/**
 * Day 0 is the last day of the month before. As `month` counts from 1, it is already the index of
 * the next month: (2024, 2) gives 29, the length of February.
 */
const getDaysInMonth = (year: number, month: number) => new Date(year, month, 0).getDate();

type ColumnProps = {
  unit: string;
  values: readonly number[];
  value: number;
  onChoose: (value: number) => void;
};

function DateColumn({ unit, values, value, onChoose }: ColumnProps) {
  const style = useThemeStyle(styles);
  const listRef = useRef<ScrollViewInstance>(null);
  // A ref rather than state, because setting it needn't render the column again.
  const hasScrolled = useRef(false);
  /** Scrolls to the selected value when the column opens. Later updates keep the scroll position. */
  const scrollToValue = () => {
    if (hasScrolled.current) return;
    hasScrolled.current = true;
    // Five rows are visible, so two rows above the value put it in the middle. For index 10 the
    // offset is 8 * 44 = 352, which shows the rows 8 to 12.
    listRef.current?.scrollTo({ y: (values.indexOf(value) - 2) * ROW_HEIGHT, animated: false });
  };
  // The position is set when the content has a size, since there is nothing to scroll before. The
  // event also comes when the number of days changes, which is why `scrollToValue` runs once.
  return (
    <ScrollView ref={listRef} style={style.column} onContentSizeChange={scrollToValue}>
      {values.map((option) => (
        <Button
          key={option}
          label={`${option}${unit}`}
          aria-selected={option === value}
          onPress={() => onChoose(option)}
          style={[style.row, option === value && style.chosen]}
        >
          <Text allowFontScaling={false} style={option === value ? style.chosenText : style.text}>
            {option}
            {unit}
          </Text>
        </Button>
      ))}
    </ScrollView>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  columns: { flexDirection: 'row', height: 5 * ROW_HEIGHT, paddingHorizontal: 8 },
  column: { flex: 1, marginHorizontal: 4 },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  chosen: { borderRadius: 6, backgroundColor: colors.foreground2 },
  text: { ...style.p1, color: colors.secondaryText },
  chosenText: { ...style.p1, color: colors.highlight },
}));
