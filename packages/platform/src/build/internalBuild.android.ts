import type { internalBuild as Contract } from './internalBuild';

export const internalBuild: typeof Contract = {
  get: () => process.env.EXPO_PUBLIC_IS_INTERNAL_BUILD === 'true',
};
