import { findNodeHandle } from 'react-native';
import type * as reactTag from './reactTag';

export const reactTagOf: typeof reactTag.reactTagOf = (view) =>
  view ? (findNodeHandle(view) ?? null) : null;
