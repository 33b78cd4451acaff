import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular';
import { Roboto_400Regular_Italic } from '@expo-google-fonts/roboto/400Regular_Italic';
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium';
import { Roboto_700Bold } from '@expo-google-fonts/roboto/700Bold';
import { useFonts } from 'expo-font';
import icons from '../../assets/fonts/kelvaro-icons.ttf';
import { iconFont } from '../iconFont';

/** True once texts and icons can be drawn. A font that fails to load holds nothing up. */
export function useAppFonts(): boolean {
  const [isLoaded, failure] = useFonts({
    'Roboto-Regular': Roboto_400Regular,
    'Roboto-Medium': Roboto_500Medium,
    'Roboto-Bold': Roboto_700Bold,
    'Roboto-Italic': Roboto_400Regular_Italic,
    [iconFont.name]: icons,
  });
  return isLoaded || failure !== null;
}
