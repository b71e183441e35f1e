import { useState } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'

const STORAGE_KEY = 'jebo_game_chat_bubble_enabled'

export function useChatBubbleSwitch() {
  const [isOn, setIsOn] = useState(() => safeStorage.local.get(STORAGE_KEY) !== '0')
  const toggle = () => {
    setIsOn(!isOn)
    safeStorage.local.set(STORAGE_KEY, isOn ? '0' : '1')
  }
  return { isOn, toggle }
}
