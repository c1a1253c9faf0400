/*
 * Renders one row per option and marks the saved one. The parent owns the saved value and the
 * update flag, while the list remembers just the last tapped value, to place the spinner.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Spinner } from '@/Components/Loading/Spinner';
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { Images } from '@/Themes/Images';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { editorStyles } from './editorStyles';

type Props<Value> = {
  options: readonly { value: Value; label: string }[];
  /** The value that was last saved. */
  chosen: Value | null | undefined;
  isUpdating: boolean;
  onChoose: (value: Value) => void;
};

/** A screen with a list of options. A tap on an option saves it immediately. */
export function ChoiceList<Value extends string | number>({
  options,
  chosen,
  isUpdating,
  onChoose,
}: Props<Value>) {
  const style = useThemeStyle(editorStyles);
  // Undefined until the first tap. It never decides which row has the checkmark.
  const [selected, setSelected] = useState<Value>();

  // During an update the checkmark is hidden. If 1 is saved and the user taps 2, row 2 shows the
  // spinner and row 1 nothing. Afterwards the mark follows `chosen`, so it returns to row 1 if the
  // save has failed.
  const getRightComponent = (value: Value) => {
    if (isUpdating) {
      return value === selected ? <Spinner /> : 'none';
    }
    if (value !== chosen) return 'none';
    return (
      <ThemedTintImage
        source={Images.icoCheckmark}
        style={style.mark}
        tintColorMapping={({ colors }) => colors.highlight}
      />
    );
  };

  return (
    <View style={style.screen}>
      <ScrollView>
        {options.map(({ value, label }) => (
          <MenuRow
            key={value}
            label={label}
            isSelected={value === chosen}
            rightComponent={getRightComponent(value)}
            onPressRow={() => {
              // A tap on the saved value would send a request that changes nothing.
              if (value === chosen) return;
              setSelected(value);
              onChoose(value);
            }}
          />
        ))}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}
