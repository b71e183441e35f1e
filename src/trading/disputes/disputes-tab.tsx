export const DisputesTab = () => null
