import type { ComponentRef } from 'react';
import type { TextInput } from 'react-native';

/** What a reference to a text input holds: `useRef<TextInputInstance>(null)`. */
export type TextInputInstance = ComponentRef<typeof TextInput>;
