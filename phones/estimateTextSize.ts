import type { TextStyle } from 'react-native';
import type { View } from './computeLayout.ts';

type MeasuredLetter = { letter: string; width: number; height: number };

/** Estimates the size of a text or a text field, wrapped at `maxWidth`. */
export function estimateTextSize(text: View, maxWidth: number) {
  const letters = measureEachLetter(text);
  let lines = 1;
  let end = 0;
  let width = 0;
  for (const next of letters) {
    // Yoga rounds widths, so allow a small difference.
    if (next.letter === '\n' || end + next.width > maxWidth + 0.01) {
      lines += 1;
      end = 0;
    }
    if (next.letter !== '\n') end += next.width;
    width = Math.max(width, end);
  }
  const shown = Math.min(lines, text.props.numberOfLines || lines);
  return { width, height: shown * Math.max(0, ...letters.map(({ height }) => height)) };
}

function measureEachLetter(
  { type, props, children }: View,
  parentStyle: TextStyle = {},
): MeasuredLetter[] {
  const { StyleSheet } = jest.requireActual<typeof import('react-native')>('react-native');
  const style: TextStyle = { ...parentStyle, ...StyleSheet.flatten(props.style) };
  const { fontSize = 14, lineHeight = fontSize * 1.2, letterSpacing = 0 } = style;
  const parts = type === 'TextInput' ? [props.value || props.placeholder || ' '] : children;
  return parts.flatMap((part: View | string) =>
    typeof part === 'string'
      ? [...part].map((letter) => ({
          letter,
          // Chinese characters are square. Others are about half as wide.
          width: fontSize * (letter > '\u2000' ? 1 : 0.55) + letterSpacing,
          height: lineHeight,
        }))
      : measureEachLetter(part, style),
  );
}
