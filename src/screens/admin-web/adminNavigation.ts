import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { RouteParams } from '#core/navigation';

/** What a screen that shows pages of the admin navigates by. */
export type AdminNavigation = NativeStackNavigationProp<RouteParams>;
