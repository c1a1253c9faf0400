/*
 * Renders a browser page with samples of the app's components, chosen by the `gallery` query
 * parameter. `ComponentGallery` reads the name from the URL and sets up the store, theme and
 * action sheet; `GalleryPage` then shows one entry or all of them. The store uses the slices of
 * all features, so samples can rely on real state. Title links and the "All" button load a new
 * URL, which starts the page and its store afresh.
 */
import { ScrollView, Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { Button } from '@/Components/Button';
import { Overlays } from '@/Components/Overlays';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { LANGUAGE_CURRENT } from '@/I18n/LanguageConstants';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { getLocale } from '@/I18n/translator';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { ActionSheetProvider } from '@/Platform/Dialogs/actionSheet';
import { PermissionPrompt } from '@/Settings/PermissionPrompt/PermissionPrompt';
import { shell } from '@/Shell/feature';
import { features } from '@/Shell/features';
import { exposeAppForTests } from '@/Shell/testHandles.web';
import { createAppStore } from '@/Store/createAppStore';
import { AppearanceThemeProvider } from '@/Themes/AppearanceThemeProvider';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme, useThemeStyle } from '@/Themes/ThemeContext';
import { type Entry, entries } from './entries';

/** The gallery's Redux store. It doesn't run the sagas that launch the app, and persists nothing. */
const store = createAppStore({
  slices: features.flatMap(({ slices = [] }) =>
    slices.map((slice) => ({ ...slice, stored: undefined })),
  ),
  sagas: features.flatMap((feature) => (feature === shell ? [] : (feature.sagas ?? []))),
});

exposeAppForTests(store);

/**
 * An empty name gives `?gallery`, the whole list; 'badges' gives `?gallery=badges`.
 */
const getGalleryUrl = (name: string) => `?gallery${name && `=${name}`}`;

/** Shows samples of all shared components, or of a single component: `?gallery=badges`. */
export function ComponentGallery() {
  // A missing parameter is treated like `?gallery` without a value: both give an empty name.
  const name = new URLSearchParams(location.search).get('gallery') ?? '';
  return (
    <Provider store={store}>
      <AppearanceThemeProvider>
        <ActionSheetProvider>
          <GalleryPage name={name} />
        </ActionSheetProvider>
      </AppearanceThemeProvider>
    </Provider>
  );
}

/**
 * A component of its own because `useThemeStyle` needs the theme provider, which
 * `ComponentGallery` renders around it.
 */
function GalleryPage({ name }: { name: string }) {
  const style = useThemeStyle(styles);
  // Undefined for an unknown name, so a misspelled one shows the whole list instead of an empty
  // page.
  const Named = entries[name];
  const shown = Named ? { [name]: Named } : entries;
  // An entry that is a function gets the whole page when it is named, without toolbar or scroll
  // view. An entry with states appears as a section. Toasts, overlays and the permission prompt
  // come after the content in both cases, so samples can open them and they are drawn on top.
  return (
    <View style={style.page}>
      {typeof Named === 'function' ? (
        <Named />
      ) : (
        <>
          <Toolbar />
          <ScrollView>
            {Object.entries(shown).map(([title, entry]) => (
              <Section key={title} title={title} entry={entry} />
            ))}
          </ScrollView>
        </>
      )}
      <ToastContainer />
      <Overlays />
      <PermissionPrompt />
    </View>
  );
}

function Section({ title, entry }: { title: string; entry: Entry }) {
  const style = useThemeStyle(styles);
  // In the whole list, a function entry shows only its title, because it is made to fill a page.
  // The title link opens it there.
  const states = typeof entry === 'function' ? {} : entry;
  return (
    <View>
      <Text role="link" style={style.title} onPress={() => location.assign(getGalleryUrl(title))}>
        {title}
      </Text>
      {Object.entries(states).map(([state, element]) => (
        <View key={state}>
          <Text style={style.state}>{state}</Text>
          {element}
        </View>
      ))}
    </View>
  );
}

/** Buttons that switch between light and dark mode, and between simplified and traditional Chinese. */
function Toolbar() {
  const { theme, style } = useTheme(styles);
  // The opposite of the current theme: 'dark' while the theme is light. `as const` keeps the
  // literal types, which would otherwise widen to string.
  const other = theme.getValue({ light: 'dark', dark: 'light' } as const);
  const { ZH, TW } = LANGUAGE_CURRENT;
  // The keys are both the button labels and the React keys, and their order is the order of the
  // buttons. The language button calls `getLocale` when pressed, so it switches from the language
  // in use at that moment; from any language other than `ZH` it goes to `ZH`.
  const switches = {
    All: () => location.assign(getGalleryUrl('')),
    'Light / dark': () => browserDevice.setColorScheme(other),
    '简 / 繁': () =>
      store.dispatch(LanguageActions.updateCurrentLanguage(getLocale() === ZH ? TW : ZH)),
  };
  return (
    <View style={style.switches}>
      {Object.entries(switches).map(([label, onPress]) => (
        <Button key={label} label={label} onPress={onPress}>
          <Text style={style.switch}>{label}</Text>
        </Button>
      ))}
    </View>
  );
}

/**
 * Takes its colors from the theme, so the gallery's own page and labels follow the light and dark
 * switch along with the samples.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  page: { flex: 1, backgroundColor: colors.background },
  switches: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    padding: 12,
    backgroundColor: colors.foreground,
  },
  switch: { ...style.p2, color: colors.highlight },
  title: { ...style.h1, paddingHorizontal: 12, paddingVertical: 8, color: colors.link },
  state: { ...style.p3, paddingHorizontal: 12, paddingTop: 16, paddingBottom: 4 },
}));
