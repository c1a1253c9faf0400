import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { type StyleProp, Text, type TextInputInstance, View, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { Spinner } from '@/Components/Loading/Spinner';
import { GrowingTextInput } from '@/Platform/Input/GrowingTextInput';
import { keepKeyboardOpen, onKeyboardHidden } from '@/Platform/Input/keyboard';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import type { Draft } from './DraftRedux';

const FIELD_HEIGHT = 36;
const VERTICAL_PADDING = 6;
/** The height of the comment bar while the user isn't writing, without the safe area below it. */
export const IDLE_HEIGHT = FIELD_HEIGHT + 2 * VERTICAL_PADDING + Metrics.borderHeight;

/** In characters. The server's own limit is much lower. Limits the size of the stored drafts. */
const MAX_LENGTH = 10_000;

export type InputPhase = 'idle' | 'typing' | 'pending' | 'success';

export type CommentInputProps = {
  /** `success`: the server has accepted the text. */
  phase: InputPhase;
  draft: Draft;
  onChangeDraft: (draft: Draft) => void;
  /** Shown above the input. */
  note?: string;
  placeholder: string;
  sendLabel: string;
  /** If true, the user can send without entering a text. */
  isTextOptional?: boolean;
  /** If true, comments are disabled and the input is hidden. */
  hideInput?: boolean;
  /** Buttons that replace the send button while `phase` is `idle`. */
  actions?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Called when the user taps the input or the send button while `phase` is `idle`. */
  onPress?: () => void;
  onFocus?: () => void;
  onPressSendButton: () => void;
  /** Called when the user leaves the input, but not while the text is being sent. */
  onEndEditing: () => void;
  /** If true, the input keeps its focus when the keyboard is hidden. */
  keepFocusWithoutKeyboard?: boolean;
};

/** The input and the send button of all comment bars. */
export function CommentInput({
  phase,
  draft,
  onChangeDraft,
  note,
  placeholder,
  sendLabel,
  isTextOptional = false,
  hideInput = false,
  actions,
  style: barStyle,
  onPress,
  onFocus,
  onPressSendButton,
  onEndEditing,
  keepFocusWithoutKeyboard = false,
}: CommentInputProps) {
  const { theme, style } = useTheme(styles);
  const { colors } = theme;
  const field = useRef<TextInputInstance>(null);

  useLayoutEffect(() => {
    if (phase === 'idle') field.current?.blur();
    // Focus the input when the user starts writing, and again if the server has rejected the text.
    if (phase === 'typing') field.current?.focus();
  }, [phase]);
  useEffect(
    () => (keepFocusWithoutKeyboard ? undefined : onKeyboardHidden(() => field.current?.blur())),
    [keepFocusWithoutKeyboard],
  );

  const isTyping = phase === 'typing';
  const isPending = phase === 'pending';
  const isDim = phase === 'idle' || isPending;
  // A draft that only contains spaces must not hide the placeholder.
  const text = isTyping || draft.text.trim() ? draft.text : '';
  const canSend = !isPending && (isTextOptional || draft.text.trim() !== '');
  return (
    <View style={[style.bar, barStyle]} {...keepKeyboardOpen}>
      {note !== undefined && (
        <Text allowFontScaling={false} numberOfLines={1} style={style.note}>
          {note}
        </Text>
      )}
      <View style={style.row}>
        <View style={style.area}>
          {!hideInput && (
            <>
              <GrowingTextInput
                ref={field}
                autoFocus={isTyping}
                accessibilityLabel={placeholder}
                value={text}
                maxLength={MAX_LENGTH}
                placeholder={placeholder}
                placeholderTextColor={colors.secondaryText2}
                underlineColorAndroid="transparent"
                editable={phase !== 'idle'}
                style={[style.input, isDim && { color: colors.secondaryText2 }]}
                onChangeText={isTyping ? (text) => onChangeDraft({ ...draft, text }) : undefined}
                onFocus={onFocus}
                onEndEditing={isTyping ? onEndEditing : undefined}
              />
              {phase === 'idle' && (
                <Button
                  label={placeholder}
                  activeOpacity={1}
                  onPress={onPress}
                  style={style.cover}
                />
              )}
              {(isPending || phase === 'success') && <View style={style.cover} />}
            </>
          )}
        </View>
        {phase === 'idle' && actions ? (
          actions
        ) : (
          <Button
            label={sendLabel}
            disabled={!canSend}
            aria-busy={isPending}
            // The idle bar can contain an unsent text. The first tap reopens this text for editing, the
            // second tap sends it.
            onPress={phase === 'idle' ? onPress : onPressSendButton}
            style={[style.send, !canSend && style.disabled]}
          >
            <Text allowFontScaling={false} style={[style.sendLabel, isPending && style.hidden]}>
              {sendLabel}
            </Text>
            {isPending && <Spinner color={colors.background} style={style.cover} />}
          </Button>
        )}
      </View>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  bar: {
    borderTopWidth: Metrics.borderHeight,
    borderTopColor: colors.divider,
    backgroundColor: colors.foreground,
  },
  note: { ...style.p3Dim, marginTop: 8, paddingHorizontal: Metrics.smallSpace },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 9,
    paddingVertical: VERTICAL_PADDING,
  },
  area: { flex: 1, minHeight: FIELD_HEIGHT, paddingLeft: 3, paddingVertical: 3, marginRight: 14 },
  input: {
    ...style.p1Dim,
    color: colors.primaryText,
    minHeight: 30,
    maxHeight: 95,
    paddingVertical: 3,
    paddingHorizontal: 0,
    textAlignVertical: 'center',
    backgroundColor: 'transparent',
  },
  cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  send: {
    width: 60,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: colors.highlight,
  },
  disabled: { opacity: 0.4 },
  sendLabel: { ...CommonStyles.p2Invert, paddingHorizontal: 10 },
  hidden: { opacity: 0 },
}));
