import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type Cover = { isOn: boolean; cover: () => void; uncover: () => void };

/** For browsers: on phones the pages stay where they have jumped to. */
export const useCover = (
  _scroller: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _comeBack: () => void,
): Cover => none;

const none: Cover = { isOn: false, cover() {}, uncover() {} };
