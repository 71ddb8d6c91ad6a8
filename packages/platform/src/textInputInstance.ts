import type { ComponentRef } from 'react';
import type { TextInput } from 'react-native';

/** The type for a ref to a text input: `useRef<TextInputInstance>(null)`. */
export type TextInputInstance = ComponentRef<typeof TextInput>;
