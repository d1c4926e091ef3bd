/** The road to the game, found by name. */
import '../platform/kit';
import '../platform/resources/AssetAdapter';
import './Account';
import './Main';
import './screens';
