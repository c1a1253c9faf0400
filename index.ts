// Import these first: browser polyfills, and patches that must be applied before React Native loads.
import './App/Platform/BrowserOnly/idleCallbackPolyfill';
import './App/Platform/BrowserOnly/scrollEndPolyfill';
import './App/Platform/BrowserOnly/layoutPatch';
import './App/Platform/BrowserOnly/imagePatch';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { Root } from './App/root';

registerRootComponent(Root);
// The publisher's own native projects start the app by this name.
AppRegistry.registerComponent('zabro_rn', () => Root);
