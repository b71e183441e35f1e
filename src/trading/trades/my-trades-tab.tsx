export const MyTradesTab = () => null
