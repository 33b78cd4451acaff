import { useRoute } from '@react-navigation/native';

/** What sending a screen's form is called as a press: the form and its button both know it. */
export const useFormPress = () => `form ${useRoute().key}`;
