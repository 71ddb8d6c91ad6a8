import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { RouteParams } from '#core/navigation';

/** The navigation of a screen with an admin page. */
export type AdminNavigation = NativeStackNavigationProp<RouteParams>;
