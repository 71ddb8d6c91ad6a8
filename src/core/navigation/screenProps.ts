import type { NativeStackScreenProps } from '@react-navigation/native-stack';

declare global {
  namespace ReactNavigation {
    interface RouteResults {}
  }
}

/**
 * The parameters of every route by its name. A route that has some declares them beside its record:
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

/**
 * The results that screens return to their caller. A route declares its own beside its record:
 *
 *     interface RouteResults { ActivateCard: { action: 'activated' } }
 */
export type RouteResults = {
  [Name in keyof ReactNavigation.RouteResults]: ReactNavigation.RouteResults[Name];
};
/** The name of a screen that returns a result. */
export type ResultPage = keyof RouteResults & keyof RouteParams;

/** What a screen receives: `function CardScreen({ navigation, route }: ScreenProps<'Card'>)`. */
export type ScreenProps<Name extends keyof RouteParams> = NativeStackScreenProps<RouteParams, Name>;
