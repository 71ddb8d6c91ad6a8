import type { NativeStackScreenProps } from '@react-navigation/native-stack';

/**
 * The parameters of every route by its name. A route adds its own beside its record:
 *
 *     declare global {
 *       namespace ReactNavigation {
 *         interface RootParamList { Card: { cardId: string } }
 *       }
 *     }
 */
export type RouteParams = {
  [Name in keyof ReactNavigation.RootParamList]: ReactNavigation.RootParamList[Name];
};

/** What a screen receives: `function CardScreen({ navigation, route }: ScreenProps<'Card'>)`. */
export type ScreenProps<Name extends keyof RouteParams> = NativeStackScreenProps<RouteParams, Name>;
