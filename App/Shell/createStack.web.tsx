/*
 * Implements a stack navigator for browsers with plain views. `StackRouter` keeps the routes,
 * `Stack` lays their screens on top of each other in order, and `Screen` draws the header and
 * content of one. Screens that lose focus stay mounted but become inert, and those beneath the
 * topmost opaque screen are hidden as well.
 */
import {
  createNavigatorFactory,
  NavigationProvider,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
  useTheme,
} from '@react-navigation/native';
import { memo, type ReactNode, useLayoutEffect, useRef } from 'react';
import { type HostInstance, Keyboard, StyleSheet, Text, View } from 'react-native';
import type { ScreenOptions } from '@/Navigation/feature';
import { makeInert } from '@/Platform/Accessibility/inert.web';
import type * as phone from './createStack';

/** Replaces React Navigation's native stack, which would make the browser's initial bundle much larger. */
export const createStack: typeof phone.createStack = createNavigatorFactory(Stack);

function Stack(props: { children: ReactNode }) {
  const { state, descriptors, render } = useStackNavigationBuilder(props);
  // Keep the screens behind a transparent screen visible.
  const lowestVisibleIndex = state.routes.findLastIndex(
    ({ key }) => descriptors[key]?.options.presentation === undefined,
  );
  // Example: if only the last of three screens has a presentation, the index is 1, so screen 0 is
  // hidden and screen 1 shows behind screen 2. If all had one, the index would be -1 and none
  // would be hidden.
  return render(
    <View style={styles.fill}>
      {state.routes.map(({ key }, index) => {
        const screen = descriptors[key];
        const isFocused = index === state.index;
        return (
          screen && (
            <Screen
              key={key}
              {...screen}
              isFocused={isFocused}
              isHidden={index < lowestVisibleIndex}
            />
          )
        );
      })}
    </View>,
  );
}

/**
 * A separate function, so that `ScreenProps` can derive the type of a descriptor from its return
 * type.
 */
const useStackNavigationBuilder = (props: { children: ReactNode }) =>
  useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    Record<string, () => void>,
    ScreenOptions,
    Record<string, never>
  >(StackRouter, props);

type ScreenProps = ReturnType<typeof useStackNavigationBuilder>['descriptors'][string] & {
  isFocused: boolean;
  isHidden: boolean;
};

/**
 * `memo` compares props one by one. As `Stack` spreads the descriptor, a screen whose fields and
 * flags are unchanged doesn't render again.
 */
const Screen = memo(({ options, route, navigation, render, isFocused, isHidden }: ScreenProps) => {
  const { colors } = useTheme();
  const ref = useRef<HostInstance>(null);
  // A layout effect runs before the browser paints, so a screen is never shown as covered while it
  // still accepts input.
  useLayoutEffect(() => {
    if (isFocused) return;
    // The cast is safe: in browsers, a view's ref is its DOM element.
    const element = ref.current as unknown as HTMLElement;
    // Blur the text field, otherwise it would regain focus and reopen the keyboard when the user returns.
    if (element.contains(document.activeElement)) Keyboard.dismiss();
    // React calls the returned function as the cleanup when the screen regains focus or unmounts.
    return makeInert(element);
  }, [isFocused]);
  // A screen with a presentation lets the one beneath show through. Its content has to draw its
  // own background.
  const backgroundColor = options.presentation ? 'transparent' : colors.background;
  return (
    <View
      ref={ref}
      aria-hidden={!isFocused}
      style={[StyleSheet.absoluteFill, { backgroundColor }, isHidden && styles.hidden]}
    >
      {options.headerShown !== false && (
        <NavigationProvider route={route} navigation={navigation}>
          <Header {...options} />
        </NavigationProvider>
      )}
      <View style={[styles.fill, options.contentStyle]}>{render()}</View>
    </View>
  );
});

/**
 * `headerTitle` can be a text or a render function and falls back to `title`. A render function
 * still receives `title` as its `children`.
 */
function Header({
  title = '',
  headerTitle = title,
  headerTitleAlign,
  headerTitleStyle,
  headerStyle,
  headerTintColor: tintColor,
  headerLeft,
  headerRight,
}: ScreenOptions) {
  const { colors, fonts } = useTheme();
  const isTitleCentred = headerTitleAlign === 'center';
  // Called before the layout, because the title's start margin depends on the result: 4 next to a
  // left button, 16 without one or if the title is centred. For a centred title, both sides grow
  // equally from a basis of 0, which keeps it in the middle while their contents fit.
  const left = headerLeft?.({ tintColor });
  return (
    <View style={[styles.header, { borderBottomColor: colors.border }, headerStyle]}>
      <View style={[styles.side, isTitleCentred && styles.growing]}>{left}</View>
      <View style={[styles.title, (isTitleCentred || !left) && styles.withoutLeftButton]}>
        {typeof headerTitle === 'function' ? (
          headerTitle({ children: title, tintColor })
        ) : (
          <Text
            role="heading"
            aria-level={1}
            numberOfLines={1}
            style={[fonts.medium, styles.text, headerTitleStyle]}
          >
            {headerTitle}
          </Text>
        )}
      </View>
      <View style={[styles.side, styles.growing, styles.right]}>
        {headerRight?.({ tintColor })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { display: 'none' },
  header: {
    zIndex: 1,
    height: 64,
    flexDirection: 'row',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  // The buttons keep their width, so a long title shrinks instead.
  side: { flexDirection: 'row', alignItems: 'center', minWidth: 'auto' },
  growing: { flexGrow: 1, flexBasis: 0 },
  right: { justifyContent: 'flex-end' },
  title: { flexShrink: 1, justifyContent: 'center', marginStart: 4, marginEnd: 16 },
  withoutLeftButton: { marginStart: 16 },
  text: { fontSize: 18 },
});

// Makes the type check fail if this export no longer matches the phone's. The import is type-only,
// so it loads nothing.
({ createStack }) satisfies typeof phone;
