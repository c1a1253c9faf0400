import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { date: Date; latest: Date; onChange: (date: Date) => void };

const FIRST_YEAR = 1900;
const ROW = 44;

const upTo = (last: number, first = 1) =>
  Array.from({ length: last - first + 1 }, (_, at) => first + at);

/** A day between 1900 and the latest one: year, month and day side by side. */
export function DateColumns({ date, latest, onChange }: Props) {
  const style = useThemeStyle(styles);
  const [year, month, day] = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  const isLastYear = year === latest.getFullYear();
  const isLastMonth = isLastYear && month === latest.getMonth() + 1;
  const choose = (newYear: number, newMonth: number, newDay: number) => {
    // The 31st may not be in the month that was chosen.
    const chosen = new Date(newYear, newMonth - 1, Math.min(newDay, daysIn(newYear, newMonth)));
    onChange(chosen < latest ? chosen : latest);
  };
  return (
    <View style={style.columns}>
      <Column
        unit="年"
        values={upTo(latest.getFullYear(), FIRST_YEAR)}
        value={year}
        onChoose={(chosen) => choose(chosen, month, day)}
      />
      <Column
        unit="月"
        values={upTo(isLastYear ? latest.getMonth() + 1 : 12)}
        value={month}
        onChoose={(chosen) => choose(year, chosen, day)}
      />
      <Column
        unit="日"
        values={upTo(isLastMonth ? latest.getDate() : daysIn(year, month))}
        value={day}
        onChoose={(chosen) => choose(year, month, chosen)}
      />
    </View>
  );
}

const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate();

type ColumnProps = {
  unit: string;
  values: readonly number[];
  value: number;
  onChoose: (value: number) => void;
};

function Column({ unit, values, value, onChoose }: ColumnProps) {
  const style = useThemeStyle(styles);
  const list = useRef<ScrollViewInstance>(null);
  const isPlaced = useRef(false);
  /** The chosen one stands in the middle when the reader comes. */
  const place = () => {
    if (isPlaced.current) return;
    isPlaced.current = true;
    list.current?.scrollTo({ y: (values.indexOf(value) - 2) * ROW, animated: false });
  };
  return (
    <ScrollView ref={list} style={style.column} onContentSizeChange={place}>
      {values.map((one) => (
        <Button
          key={one}
          label={`${one}${unit}`}
          aria-selected={one === value}
          onPress={() => onChoose(one)}
          style={[style.row, one === value && style.chosen]}
        >
          <Text allowFontScaling={false} style={one === value ? style.chosenText : style.text}>
            {one}
            {unit}
          </Text>
        </Button>
      ))}
    </ScrollView>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  columns: { flexDirection: 'row', height: 5 * ROW, paddingHorizontal: 8 },
  column: { flex: 1, marginHorizontal: 4 },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  chosen: { borderRadius: 6, backgroundColor: colors.foreground2 },
  text: { ...style.p1, color: colors.secondaryText },
  chosenText: { ...style.p1, color: colors.highlight },
}));
