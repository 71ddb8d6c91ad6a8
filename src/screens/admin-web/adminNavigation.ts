import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { RouteParams } from '#core/navigation';

/** Of a screen that shows pages of the admin. */
export type AdminNavigation = NativeStackNavigationProp<RouteParams>;
